/*
 * Supplies the DEFINE for ModelView and adds no behaviour itself.
 */
#include "engine/widgets/modelview.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(ModelView)

}  // namespace play
