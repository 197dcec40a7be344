namespace Desktop.Drawing;

/// <summary>The machine cannot show the game. The message is meant for the player.</summary>
sealed class NoGraphicsException(string message) : Exception(message);
