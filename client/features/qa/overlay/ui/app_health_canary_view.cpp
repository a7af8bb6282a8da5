/*
 * Runs the bar of the overlay: it wires the tool buttons, keeps at most one tool's panel active
 * and colours the button labels. OnCreated subscribes the clicks and gives most labels their first
 * colour. A click goes to Toggle, which creates the panel on first use, flips it afterwards and
 * deactivates the panels of the other tools. OnUpdate polls the profiling services every frame and
 * recolours the labels, so a panel that starts or stops a service need not tell the bar.
 */
#include "client/features/qa/overlay/ui/app_health_canary_view.h"

template class qs::KnownComponent<qs::qa::AppHealthCanary>;

namespace qs::qa {

// The array size must match the list. An entry left out would be a null pointer, and the loops in
// OnCreated and Toggle dereference each one without a check.
std::array<OverlayTool*, 12> AppHealthCanary::Tools() const {
  return {&*FileOutput, &*ServerOutput, &*Counters,           &*Timestamps,  &*Stopwatches, &*Memory,
          &*Fps,        &*Battery,      &*GarbageCollections, &*RuntimeTest, &*DeviceInfo,  &*SceneExplorer};
}

void AppHealthCanary::OnCreated() {
  SetVisible(true);
  ShowOrHideButton->Clicked += {this, [this] {
                                  SetVisible(!_objectsVisible);
                                  ShowOrHideButtonText->SetText(_objectsVisible ? "<" : ">");
                                }};
  for (OverlayTool* each : Tools()) {
    // The pointer is captured by value, so each handler keeps its own tool after the loop has
    // moved on.
    each->ToggleButton->Clicked += {this, [this, each] { Toggle(*each); }};
  }
  for (const OverlayTool* each :
       std::initializer_list<OverlayTool*>{&*FileOutput, &*Counters, &*Timestamps, &*Stopwatches}) {
    // OnUpdate never recolours Counters, Timestamps and Stopwatches, so they keep this colour.
    each->ToggleButtonText->SetColor(kRunningColor);
  }
  ServerOutput->ToggleButtonText->SetColor(kNotRunningColor);
  RuntimeTest->ToggleButtonText->SetColor(kNotRunningColor);
  Profiling().Stopwatches.Start("TimeSinceAppStart", Engine::Current().Time().RealSinceStart);
}

void AppHealthCanary::SetVisible(bool visible) {
  _objectsVisible = visible;
  for (const auto& each : ObjectsToDisableWhenHidden) each->SetActive(visible);
}

// With Memory open, a click on Fps shows Fps and deactivates Memory. A second click on Fps hides
// it too, and no panel is left active.
void AppHealthCanary::Toggle(OverlayTool& tool) {
  if (tool.Panel) {
    tool.Panel->Owner().SetActive(!tool.Panel->Owner().IsActive());
    // Brings a reopened panel up to date, since its figures may date from before it was hidden.
    tool.Panel->Refresh();
  } else {
    tool.Panel = &tool.Create(*ServiceViewsParent);
    // The other tools show whether their service runs.
    const bool hasNoService = &tool == &*RuntimeTest || &tool == &*DeviceInfo || &tool == &*SceneExplorer;
    if (hasNoService) tool.ToggleButtonText->SetColor(kRunningColor);
  }
  for (const OverlayTool* each : Tools()) {
    if (each != &tool && each->Panel) each->Panel->Owner().SetActive(false);
  }
}

void AppHealthCanary::OnUpdate(float seconds) {
  const auto show = [](const OverlayTool& tool, const MeasuringService& service) {
    tool.ToggleButtonText->SetColor(service.ServiceRunning ? kRunningColor : kNotRunningColor);
  };
  show(*Memory, Profiling().Memory);
  show(*Fps, Profiling().Fps);
  show(*Battery, Profiling().Battery);
  show(*GarbageCollections, Profiling().GarbageCollections);
  ShowFileState(seconds);
  ShowServerState(seconds);
}

// Flashes when a file is written.
void AppHealthCanary::ShowFileState(float seconds) {
  Text& text = *FileOutput->ToggleButtonText;
  // A failure or success sets its colour at once, and later NoChange frames fade it to kOpenColor.
  // None leaves the label as it is.
  switch (Profiling().Files.TakeLastWriteState()) {
    case FileWriteState::Failure:
      return text.SetColor(kFailedColor);
    case FileWriteState::Success:
      return text.SetColor(kReportedColor);
    case FileWriteState::NoChange:
      return Fade(text, kOpenColor, seconds);
    case FileWriteState::None:
      return;
  }
}

// Flashes when the server gets a message.
void AppHealthCanary::ShowServerState(float seconds) {
  Text& text = *ServerOutput->ToggleButtonText;
  switch (Profiling().Server->TakeLastWriteState()) {
    case ServerWriteState::Failure:
      return text.SetColor(kFailedColor);
    case ServerWriteState::InProgress:
    case ServerWriteState::Success:
      return text.SetColor(kReportedColor);
    case ServerWriteState::NoChange:
      // The label fades to kOpenColor only if the server counts as tested, otherwise to
      // kIdleColor.
      return Fade(text, Profiling().Server->IsTested() ? kOpenColor : kIdleColor, seconds);
  }
}

}  // namespace qs::qa
