type Calls<Service> = { [Name in keyof Service]: (...args: never[]) => unknown };

/** An outside service that can't stop the app: a call to it that throws does what it does while the service is off. */
export function harmless<Service extends Calls<Service>>(service: Service, off: Service): Service {
  const guarded = { ...service };
  for (const name of Object.keys(service) as (keyof Service)[]) {
    guarded[name] = ((...args: never[]) => {
      try {
        return service[name](...args);
      } catch (error) {
        if (process.env.NODE_ENV !== 'production') console.warn('An outside service failed', name, error);
        return off[name](...args);
      }
    }) as Service[typeof name];
  }
  return guarded;
}
