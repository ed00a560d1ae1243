#pragma once

// Precompiled for every file outside the engine: the engine's headers that nearly all of these files include and that
// seldom change. Each file still has to include every header that it uses.
#include <coroutine>
#include <set>

#include "engine/content/assets.h"
#include "engine/core/action_list.h"
#include "engine/core/clock.h"
#include "engine/core/date_time.h"
#include "engine/core/enumeration.h"
#include "engine/core/event.h"
#include "engine/core/fields.h"
#include "engine/core/maths.h"
#include "engine/core/object.h"
#include "engine/core/text.h"
#include "engine/core/variable.h"
#include "engine/draw/material.h"
#include "engine/prelude.h"
#include "engine/widgets/widget_tween.h"
