// "Scene" and "Camera" are namespaces of the game; the engine's own go by these names here.
global using LoadedScene = Engine.Scene;
global using SceneCamera = Engine.Camera;
global using TextReader = System.Text.TextReader;
