export { type DateFormatKind, DateFormatTables, LanguageDateFormats } from "../support/LanguageDateFormats";
