const instances = new Map<new () => unknown, unknown>();

/** The one instance of a service class, made on first use: `static get Instance() { return instanceOf(LabelService); }` */
export function instanceOf<T>(service: new () => T): T {
  if (!instances.has(service)) instances.set(service, new service());
  return instances.get(service) as T;
}
