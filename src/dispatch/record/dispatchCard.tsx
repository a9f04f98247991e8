import LaterPart from "../../ui/later/LaterPart";

/** The card that streams, calendars and pages show for a dispatch. */
export const DispatchCard = (_: { id?: string }) => <LaterPart name="This dispatch" />;
