export const ScriptKind = { Script: "script", Rule: "rule", Lua: "lua" } as const;

export type ScriptKind = (typeof ScriptKind)[keyof typeof ScriptKind];
