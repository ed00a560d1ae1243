#pragma once

// Precompiled for every test.
#include <gtest/gtest.h>

#include <filesystem>

#include "game/prelude.h"
