// The reader of PDF documents needs it, also in its build for older browsers; iPhones have it from iOS 17.4 on.
if (!('withResolvers' in Promise)) {
  const withResolvers = () => {
    let resolve, reject;
    const promise = new Promise((...settle) => ([resolve, reject] = settle));
    return { promise, resolve, reject };
  };
  Object.assign(Promise, { withResolvers });
}

export {};
