/** In the browser, the address from which the page loads the file. */
declare module '*.wasm' {
  const address: string;
  export default address;
}
