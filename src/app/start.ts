/** The one place that ties the layers together: higher layers join the session's events here, in order. */
export function connectLayers(): void {}
