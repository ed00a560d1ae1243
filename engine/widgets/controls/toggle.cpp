#include "engine/widgets/controls/toggle.h"

#include "engine/core/fields.h"
#include "engine/widgets/panel.h"

namespace play {

void Toggle::Enabled() {
  lastValue_ = value;
  ShowMark();
}

void Toggle::LateStep() {
  if (value != lastValue_) SetValue(value);
}

void Toggle::Clicked() {
  if (Running() && (group.empty() || !value)) SetValue(!value);  // in a group, one toggle always stays on
}

void Toggle::SetValue(bool on) {
  value = on;
  if (value == lastValue_) return;
  lastValue_ = value;
  ShowMark();
  if (value && !group.empty()) SwitchOffOthers();
  changed(Argument(value));
}

void Toggle::ShowMark() {
  if (mark && &mark->object() != &object())
    mark->object().SetActive(value);  // if the layout names no mark, `mark` may be the toggle's own widget
}

void Toggle::SwitchOffOthers() {
  const Panel* panel = Panel::Of(object());
  const std::vector<Toggle*> all = panel ? panel->GetAllBelow<Toggle>(true) : FindAll<Toggle>(true);
  for (const Ref<Toggle> other : std::vector<Ref<Toggle>>(all.begin(), all.end()))
    if (other && other != this && other->group == group && Panel::Of(other->object()) == panel) other->SetValue(false);
}

DEFINE(Toggle)

}  // namespace play
