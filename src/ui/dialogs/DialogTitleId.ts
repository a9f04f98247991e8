import { createContext } from "react";

/** For the header of a dialog: the id of its title, by which the dialog is called. */
export const DialogTitleId = createContext<string | undefined>(undefined);
