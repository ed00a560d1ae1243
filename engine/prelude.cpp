// Has no code: CMake needs a source file to build each precompiled header (add_prelude in CMakeLists.txt).
