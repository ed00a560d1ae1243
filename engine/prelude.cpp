// Compiles the prelude once; all others reuse it.
