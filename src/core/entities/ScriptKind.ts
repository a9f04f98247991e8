/** In what a script is written. */
export const ScriptKind = { Script: "script", Rule: "rule", Lua: "lua" } as const;
