// "Scene" is a namespace of the game; the engine's loaded scene goes by this name here.
global using LoadedScene = Engine.Scene;
