import { lazy } from "react";
import { retriable } from "../ui/components/retriable";
import LaterPart from "../ui/later/LaterPart";

export const WikiPageView = lazy(retriable(() => import("../programs/wiki/WikiPageView")));

// What profiles show of parts that this version lacks. Building one replaces its line by a lazy import.
export const LayoutPage = (_: { id: string; context?: string; scroll?: boolean }) => (
  <LaterPart name="This page" />
);
export const ProgramHistory = (_: { userId: string; asDialog?: boolean }) => (
  <LaterPart name="The list of programs" />
);
