/*
 * Switches toggles and holds a group to one live toggle that is on. Clicks, code and the group all
 * go through Toggle::Set, which asks the group before switching off and has it switch the others
 * off after switching on. A toggle is on the group's list only while it is live, so OnEnabled and
 * OnDisabled add and remove it.
 */
#include "engine/ui/toggle.h"

#include <algorithm>
#include <vector>

#include "engine/assets/skeleton_rule.h"

namespace qs {

template class KnownComponent<Toggle>;
template class KnownComponent<ToggleGroup>;

namespace {
const bool kGrowsAlone = AmendSkeleton<Toggle>("Group", {.StaysEmpty = true});
}

void Toggle::SetGroup(ToggleGroup* group) {
  if (_group == group) return;
  if (_group) std::erase(_group->_toggles, this);
  _group = group;
  // While it is not live, the toggle only remembers its group; OnEnabled joins it later.
  if (!group || !IsLive()) return;
  group->_toggles.push_back(this);
  if (_isOn) group->SwitchOthersOff(*this, true);
}

void Toggle::OnEnabled() {
  Selectable::OnEnabled();
  ShowMark();
  if (!_group) return;
  _group->_toggles.push_back(this);
  if (_isOn) _group->SwitchOthersOff(*this, true);
}

void Toggle::OnDisabled() {
  Selectable::OnDisabled();
  if (_group) std::erase(_group->_toggles, this);
}

void Toggle::OnPointerClick(PointerEvent& event) {
  if (event.Button == PointerButton::Primary && IsInteractable()) SetOn(!_isOn);
}

void Toggle::Set(bool on, bool notify) {
  if (_isOn == on || (!on && _group && !_group->MaySwitchOff(*this))) return;
  // Must come before SwitchOthersOff: the others ask MaySwitchOff before they go off, and in a
  // group that may not be empty it has to find this toggle on.
  _isOn = on;
  ShowMark();
  if (on && _group && IsLive()) _group->SwitchOthersOff(*this, notify);
  if (!notify) return;
  OnChanged.Invoke();
  Changed(on);
}

void Toggle::ShowMark() {
  if (Mark) Mark->StateTint = Color().WithAlpha(_isOn ? 1 : 0);
}

Toggle* ToggleGroup::Active() const {
  for (const auto& each : _toggles) {
    if (each && each->IsOn()) return each.Get();
  }
  return nullptr;
}

bool ToggleGroup::MaySwitchOff(const Toggle& toggle) const {
  return MayBeEmpty || !IsLive() || !toggle.IsLive() ||
         std::any_of(_toggles.begin(), _toggles.end(),
                     [&](const auto& each) { return each && !(each == &toggle) && each->IsOn(); });
}

void ToggleGroup::SwitchOthersOff(const Toggle& on, bool notify) {
  // Works on a copy, because handlers run by Set may add or remove toggles.
  for (const auto& each : std::vector(_toggles)) {
    if (each && !(each == &on)) each->Set(false, notify);
  }
}

void ToggleGroup::SetAllOff() {
  const bool mayBeEmpty = MayBeEmpty;
  MayBeEmpty = true;
  for (const auto& each : std::vector(_toggles)) {
    if (each) each->Set(false, true);
  }
  MayBeEmpty = mayBeEmpty;
}

}  // namespace qs
