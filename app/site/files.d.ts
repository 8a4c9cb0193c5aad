declare module '*.css' {
  const text: string;
  export default text;
}

/** A font of a package is served as it stands. */
declare module '*.ttf' {
  const address: string;
  export default address;
}

declare module 'lucide/dist/esm/icons/*' {
  const shapes: import('lucide').IconNode;
  export default shapes;
}
