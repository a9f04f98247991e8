export type { ProgramSummary } from "./orgSessionDocument";
