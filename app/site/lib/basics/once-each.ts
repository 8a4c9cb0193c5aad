/** Makes something of each object only once: a store gives the same ones until it changes. */
export function onceEach<Given extends object, Made>(make: (given: Given) => Made): (given: Given) => Made {
  const made = new WeakMap<Given, Made>();
  return (given) => {
    const known = made.get(given);
    if (known !== undefined || made.has(given)) return known as Made;
    const fresh = make(given);
    made.set(given, fresh);
    return fresh;
  };
}
