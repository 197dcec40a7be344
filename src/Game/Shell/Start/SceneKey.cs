namespace Game.Shell.Start;

public static class SceneKey
{
    public const string FIRST = "FirstScene", LOADING = "LoadingScene", MENU = "MainScene";
}
