type Declaration = { prop: string; value: string; parent?: { nodes?: unknown } };

/**
 * Style sheets say in pixels how large letters are; in the page they grow with the size that people chose in their
 * browser. What has a height in pixels, as the icons of buttons do, has no room for that.
 */
export const growingText = {
  postcssPlugin: "growing-text",
  Declaration(declaration: Declaration): void {
    if (!/^(font|font-size|line-height)$/.test(declaration.prop)) return;
    const beside = declaration.parent?.nodes as readonly Partial<Declaration>[];
    if (beside.some(({ prop, value }) => prop === "height" && value?.endsWith("px"))) return;
    declaration.value = declaration.value.replace(/([\d.]+)px/g, (_, pixels) => `${pixels / 16}rem`);
  },
};
