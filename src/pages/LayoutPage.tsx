import LaterPart from "../ui/later/LaterPart";
import type { LayoutPageProps } from "./LayoutPageProps";

export default function LayoutPage(_: LayoutPageProps) {
  return <LaterPart name="This page" />;
}
