/** Everything that the routes and hubs share. */
export class Backend {}
