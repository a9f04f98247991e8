/** For fields that stand beside others. */
export const half = { className: "w50" };
export const third = { className: "w33" };
