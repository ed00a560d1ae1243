/*
 * Supplies the DEFINE for ModelView, whose fields Order reads for sorting.
 */
#include "engine/widgets/model_view.h"

#include "engine/core/fields.h"

namespace play {

DEFINE(ModelView)

}  // namespace play
