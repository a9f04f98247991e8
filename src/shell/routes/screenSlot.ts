import { Slot } from "../../core/server/Slot";
import type { Screen } from "./screen";

/** The screens of the running build, by the names that its routes give them. */
export const screenSlot = new Slot<Readonly<Record<string, Screen | undefined>>>("screens");
