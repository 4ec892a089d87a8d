// First of all, the toolkit's own runtime: it brings globals, and the loading of files.
import 'expo';
import '@/app/entry';
