/*
 * Collects named values and texts and shows them in a small window that can be dragged, with a
 * button to change the detail and one to hide it. Reports create or update an entry in a shared
 * list, and the view settings decide which entries are displayed. While the window is active,
 * OnLateUpdate turns the list into text and lays the window out again once a frame. Hiding the
 * window doesn't stop the collecting, so GetDebugValue and OutputAsJson still see the entries.
 */
#include "client/features/script_rendering/media/on_screen_debug.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/format.h"
#include "base/json.h"
#include "base/log/log.h"
#include "engine/ui/text.h"

namespace qs::script_rendering {
namespace {

constexpr float kMillisecondsPerSecond = 1000;
constexpr Vector2 kSmallestWindow{120, 50};

}  // namespace

std::string OnScreenDebug::DebugComponent::ToString() const {
  // Values shown in seconds are reported in milliseconds: 1500 becomes 1.50s.
  const float scale = Parameters.ReportInSeconds ? kMillisecondsPerSecond : 1;
  if (Parameters.PlainDisplay) return Format("{0} - {1}", Name, CustomString);
  if (Parameters.DisplayAverage) {
    const char* pattern = Parameters.ReportInSeconds ? "{0} - {1:N2}s avg {2:N2}s max {3:N2}s"  //
                                                     : "{0} - {1:N2} avg {2:N2} max {3:N2}";
    return Format(pattern, Name, Value / scale, Average / scale, Max / scale);
  }
  if (Parameters.ReportInSeconds) return Format("{0} - {1:N2}s", Name, Value / scale);
  const float whole = std::trunc(Value);
  if (Value - whole < std::numeric_limits<float>::denorm_min())
    return Format("{0} - {1:F0}{2}", Name, whole, Parameters.Unit);
  return Format("{0} - {1:N2}{2}", Name, Value, Parameters.Unit);
}

void OnScreenDebug::OnCreated() {
  Register();
  _controls = ScreenControls(*this);
  _contents = &_controls.AddBox("Info", {});
  _viewButton = &_controls.AddButton("View", {}, {this, &OnScreenDebug::ToggleView});
  _hideButton = &_controls.AddButton("Hide", {}, [] { Active = false; });
}

OnScreenDebug::DebugComponent* OnScreenDebug::Find(const std::string& name) {
  const auto found = std::ranges::find(_debugComponents, name, &DebugComponent::Name);
  return found == _debugComponents.end() ? nullptr : &*found;
}

// The timestamp and the parameters are those of the first report; later reports don't replace
// them.
OnScreenDebug::DebugComponent& OnScreenDebug::Add(const std::string& name, const DisplayParams& parameters) {
  return _debugComponents.emplace_back(DebugComponent{
      .Name = name, .Timestamp = Format("{0:HH:mm:ss.ffff}", DateTime::Now()), .Parameters = parameters});
}

// The first value sets the average and the maximum. With TrueAverage, 10, 20 and 30 give 10, then
// (10 * 1 + 20) / 2 = 15, then (15 * 2 + 30) / 3 = 20. Otherwise the average moves a hundredth of
// the way to the new value: 10 and then 20 give 10.1.
void OnScreenDebug::ReportDebugValue(const std::string& name, float value, const DisplayParams& parameters) {
  DebugComponent* const known = Find(name);
  DebugComponent& entry = known ? *known : Add(name, parameters);
  const auto count = static_cast<float>(entry.Count);
  if (!known) {
    entry.Average = entry.Max = value;
  } else if (parameters.TrueAverage) {
    entry.Average = (entry.Average * count + value) / (count + 1);
  } else {
    entry.Average += (value - entry.Average) * 0.01f;
  }
  entry.Value = value;
  entry.Max = std::max(entry.Max, value);
  ++entry.Count;
  entry.IsDisplaying = parameters.AlwaysDisplay || _details > Detail::Minimal;
  if (!known) Log::Info(this, "Profile: {0}", entry.ToString());
}

void OnScreenDebug::ReportDebugValue(const std::string& name, const std::string& text) {
  // If a number made the entry first, it keeps those parameters, and the text is displayed only if
  // they have PlainDisplay set.
  DebugComponent* const known = Find(name);
  (known ? *known : Add(name, {.AlwaysDisplay = true, .PlainDisplay = true})).CustomString = text;
}

void OnScreenDebug::IncrementDebugValue(const std::string& name, float increment) {
  if (DebugComponent* known = Find(name)) {
    known->Value += increment;
  } else {
    ReportDebugValue(name, increment, {});
  }
}

float OnScreenDebug::GetDebugValue(const std::string& name) const {
  const auto found = std::ranges::find(_debugComponents, name, &DebugComponent::Name);
  return found == _debugComponents.end() ? 0 : found->Value;
}

void OnScreenDebug::Clear() {
  std::erase_if(_debugComponents, [](const DebugComponent& each) { return !each.Parameters.Persist; });
  ResetWindow();
}

void OnScreenDebug::HideEntries() {
  for (DebugComponent& each : _debugComponents) each.IsDisplaying = false;
  ResetWindow();
}

void OnScreenDebug::ToggleView() {
  // Steps through the enumerators and wraps from Full to Minimal, so their values have to be
  // consecutive, with Minimal first and Full last.
  _details = _details == Detail::Full ? Detail::Minimal : static_cast<Detail>(static_cast<int>(_details) + 1);
  for (DebugComponent& each : _debugComponents) each.IsDisplaying = _details != Detail::Minimal;
  ResetWindow();
}

// Brings a window that was dragged past the left or top edge back: (-30, 40) becomes (0, 40).
void OnScreenDebug::ResetWindow() { _position = {std::max(_position.X, 0.0f), std::max(_position.Y, 0.0f)}; }

Json OnScreenDebug::OutputAsJson() const {
  JsonArray entries;
  for (const DebugComponent& each : _debugComponents) {
    entries.push_back(JsonObject{{"name", each.Name}, {"value", each.Value}, {"ts", each.Timestamp}});
  }
  return entries;
}

std::string OnScreenDebug::Contents() const {
  std::string lines = "Info", group;
  int count = 0;
  float sum = 0;
  // Writes the line of a finished group and starts over. Two entries of a group Load with 1200 and
  // 300 become [Load: 2]: 1.50s. With no entries counted it writes nothing, so it can run before
  // each plain line and at the end.
  const auto endGroup = [&] {
    if (count > 0) lines += Format("\n[{0}: {1}]: {2:N2}s", group, count, sum / kMillisecondsPerSecond);
    count = 0;
    sum = 0;
  };
  for (const DebugComponent& each : _debugComponents) {
    if (!each.IsDisplaying && !each.Parameters.AlwaysDisplay) continue;
    if (_details == Detail::Groups && !each.Parameters.Group.empty()) {
      group = each.Parameters.Group;
      sum += each.Value;
      ++count;
      continue;
    }
    endGroup();
    lines += "\n" + each.ToString();
  }
  endGroup();
  return lines;
}

void OnScreenDebug::OnLateUpdate() {
  _controls.SetVisible(Active);
  if (!Active) return;
  const float fontSize = ScreenControls::FontSize();
  for (Text* each : {_contents.Get(), _viewButton.Get(), _hideButton.Get()}) each->FontSize = fontSize;
  _contents->SetText(Contents());
  const Vector2 needed = _contents->PreferredSizeWithin();
  const float row = 2 * fontSize;
  // The least height includes the button row: with a font size of 10 the row takes 20, which
  // leaves at least 30 for the text.
  const float width = std::max(needed.X, kSmallestWindow.X), height = std::max(needed.Y, kSmallestWindow.Y - row);
  const auto [x, y] = _position;
  ScreenControls::Place(*_contents, {x, y, width, height});
  ScreenControls::Place(*_viewButton, {x, y + height, width / 2, row});
  ScreenControls::Place(*_hideButton, {x + width / 2, y + height, width / 2, row});
}

// The window's Y is measured downwards from the top edge, hence the minus.
void OnScreenDebug::OnDrag(PointerEvent& event) { _position = _position + Vector2(event.Delta.X, -event.Delta.Y); }

}  // namespace qs::script_rendering
