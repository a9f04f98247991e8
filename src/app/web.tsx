import { createRoot } from "react-dom/client";
import { connectLayers } from "./start";

connectLayers();
createRoot(document.getElementById("root")!).render(<p>web</p>);
