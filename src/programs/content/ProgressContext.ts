import { createContext, useContext } from "react";
import type { ContentProgress } from "./ContentProgress";

/** Nothing is kept where there is no progress to save: a task that was done before is only looked at again. */
export const ProgressContext = createContext<ContentProgress | undefined>(undefined);

export const useProgress = (): ContentProgress | undefined => useContext(ProgressContext);
