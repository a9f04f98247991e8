import "./fonts.css";
import "./base.css";
import "./components.css";
import "./dialogs.css";
import "./images.css";
import "./contrast.css";
import "./print.css";
import { userColorSheet } from "./userColors";

const userColors = document.createElement("style");
userColors.textContent = userColorSheet();
document.head.append(userColors);

// The first screen needs neither; they come right after it instead of holding it up.
void import("./icons.css");
void import("./documents.css");
