import { dialCodes } from "../../../ui/forms/dialCodes";

const names = new Map(dialCodes.map(([code, name]) => [code, name]));

export const nameFromCode = (code: string): string => names.get(code) ?? "Unknown";
