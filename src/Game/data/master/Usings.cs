global using Action = System.Action; // a master table has this name, too
