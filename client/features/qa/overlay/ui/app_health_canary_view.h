/*
 * Declares the overlay's main component and the tools that it owns. A tool couples a button with a
 * panel made from a template when first needed. The common base class lets the component treat all
 * tools alike in one array, while the class template below it fixes which view each tool creates.
 * The panel handle in a tool is the shared state that decides between creating a panel and
 * flipping one.
 */
#pragma once

#include <array>

#include "client/features/qa/overlay/ui/device_info_view.h"
#include "client/features/qa/overlay/ui/measuring_panels.h"
#include "client/features/qa/overlay/ui/output_panels.h"
#include "client/features/qa/overlay/ui/recording_panels.h"
#include "client/features/qa/overlay/ui/runtime_test_panels.h"
#include "client/features/qa/overlay/ui/scene_explorer_view.h"

namespace qs::qa {

// A button of the overlay and the panel that it opens.
class OverlayTool {
 public:
  Ref<Button> ToggleButton{"_toggleButton"};
  Ref<Text> ToggleButtonText{"_toggleButtonText"};  // its colour tells the state of the service
  Handle<OverlayPanel> Panel;                       // null until it is first opened

  virtual ~OverlayTool() = default;
  // Makes a new panel under the parent with each call. Toggle calls it only while Panel is null
  // and stores the address of the result there.
  virtual OverlayPanel& Create(GameObject& parent) const = 0;
};

// Adds only the type of the view, so a new tool needs a member of this template and an entry in
// Tools, but no class of its own.
template <class View>
class OverlayToolFor final : public OverlayTool {
 public:
  TemplateRef<View> Template{"_panel"};

  OverlayPanel& Create(GameObject& parent) const override { return Template.Create(&parent); }
};

// Opens one panel at a time over the running game.
class AppHealthCanary final : public Component {
 public:
  RefList<GameObject> ObjectsToDisableWhenHidden{"_objectsToDisableWhenHidden"};
  Ref<Button> ShowOrHideButton{"_showOrHideButton"};
  Ref<Text> ShowOrHideButtonText{"_showOrHideButtonText"};
  Ref<GameObject> ServiceViewsParent{"_serviceViewsParent"};

  Record<OverlayToolFor<FileOutputServiceView>> FileOutput{"_fileOutputService"};
  Record<OverlayToolFor<ServerOutputServiceView>> ServerOutput{"_serverOutputService"};
  Record<OverlayToolFor<CounterServiceView>> Counters{"_counterService"};
  Record<OverlayToolFor<TimestampServiceView>> Timestamps{"_timestampService"};
  Record<OverlayToolFor<StopwatchServiceView>> Stopwatches{"_stopwatchService"};
  Record<OverlayToolFor<MemoryServiceView>> Memory{"_memoryService"};
  Record<OverlayToolFor<FpsServiceView>> Fps{"_fpsService"};
  Record<OverlayToolFor<BatteryServiceView>> Battery{"_batteryService"};
  Record<OverlayToolFor<GarbageCollectionServiceView>> GarbageCollections{"_garbageCollectionService"};
  Record<OverlayToolFor<PerformanceTestView>> RuntimeTest{"_performanceRuntimeTest"};
  Record<OverlayToolFor<DeviceInfoView>> DeviceInfo{"_deviceInfo"};
  Record<OverlayToolFor<SceneExplorerView>> SceneExplorer{"_sceneExplorer"};

  void OnCreated() override;
  void OnUpdate(float seconds) override;

 private:
  std::array<OverlayTool*, 12> Tools() const;
  void SetVisible(bool visible);
  void Toggle(OverlayTool& tool);
  void ShowFileState(float seconds);
  void ShowServerState(float seconds);

  // Changed only through SetVisible, which also switches the objects. OnCreated makes it true, so
  // the first click on the button hides them.
  bool _objectsVisible = false;
};

}  // namespace qs::qa
