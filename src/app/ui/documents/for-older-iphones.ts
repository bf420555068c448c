// The reader of PDF documents needs both, also in its build for older browsers; iPhones have them from iOS 17.4 on.
if (!('withResolvers' in Promise)) {
  const withResolvers = () => {
    let resolve, reject;
    const promise = new Promise((...settle) => ([resolve, reject] = settle));
    return { promise, resolve, reject };
  };
  Object.assign(Promise, { withResolvers });
}
if (!('transferToFixedLength' in ArrayBuffer.prototype)) {
  // What it was taken from stays as it is: nobody reads that any more.
  const transferToFixedLength = function (this: ArrayBuffer, length = this.byteLength) {
    const bytes = new Uint8Array(length);
    bytes.set(new Uint8Array(this).subarray(0, length));
    return bytes.buffer;
  };
  Object.assign(ArrayBuffer.prototype, { transferToFixedLength });
}

export {};
