/** Under this name the sets of an exercise are kept. */
export const placeOfStep = (step: number): string => `set ${step}`;
