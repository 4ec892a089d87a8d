/** In the browser, the address at which the page serves the file. */
declare module '*.wasm' {
  const address: string;
  export default address;
}
