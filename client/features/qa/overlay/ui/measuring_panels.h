/*
 * Declares the panels that show measured figures and control the services behind them. They share
 * a base class that takes the service and its figures, and they override only what differs: how a
 * service is switched or reset, and what Refresh draws beyond the figures. Refresh overrides call
 * the base version first.
 */
#pragma once

#include "client/features/qa/overlay/ui/service_panel.h"
#include "engine/ui/input_field.h"

namespace qs::qa {

class MemoryServiceView final : public MeasuringPanel {
 public:
  Ref<Button> FullLogButton{"_fullLogButton"};
  Ref<Text> FullLogButtonText{"_fullLogButtonText"};

  MemoryServiceView();
  void OnCreated() override;
  void Refresh() override;

 private:
  // Called through the base class, like Reset. The memory and battery panels override it, while
  // the frame rate and garbage collection panels keep the base behaviour.
  void EnableOrDisable() override;
  void Reset() override { Profiling().Memory.ResetService(); }
};

// Shows how many frames took a number of milliseconds.
struct FpsBarSettings {
  Ref<RectTransform> BarRectangle{"BarRectangle"};
  // The frame time that this bar counts. Refresh looks it up as an exact key, so a bar whose key
  // matches no recorded length stays empty.
  Setting<int> DisplayKey{"DisplayKey"};
};

class FpsServiceView final : public MeasuringPanel {
 public:
  RecordList<FpsBarSettings> FpsBars{"_fpsBars"};
  Ref<InputField> TargetFps{"_targetFpsInput"};
  Ref<Toggle> FrameLimiter{"_frameLimiterToggle"};
  Ref<GameObject> TimingsAvailable{"_frameTimingsAvailable"};
  Ref<GameObject> TimingsUnavailable{"_frameTimingsUnavailable"};

  FpsServiceView();
  void OnCreated() override;
  void Refresh() override;

 private:
  void EndEdit(const std::string& text);
  void LimitFrameRate();
  void Reset() override { Profiling().Fps.ResetService(); }

  // Separate from the figures of the base class, so FpsServiceView has to refresh these rows
  // itself.
  PropertyRows _timings;
};

class GarbageCollectionServiceView final : public MeasuringPanel {
 public:
  GarbageCollectionServiceView();

 private:
  void Reset() override { Profiling().GarbageCollections.Reset(); }
};

class BatteryView final : public Component {
 public:
  Ref<Text> LevelText{"_levelText"};
  Ref<Text> DateText{"_dateText"};
  Ref<Text> SinceStartText{"_timeSinceStartText"};
  Ref<Text> SinceLastChangeText{"_timeSinceLastChangeText"};

  // Copies the figures into the texts and keeps no link to the log, so it must be called again
  // when the log changes.
  void Show(const BatteryService::BatteryLog& log);
};

class BatteryServiceView final : public MeasuringPanel {
 public:
  Record<RowList<BatteryView>> Rows{"_rows"};

  BatteryServiceView();
  void Refresh() override;

 private:
  void EnableOrDisable() override { Profiling().Battery.EnableOrDisableService(); }
  void Reset() override { Profiling().Battery.ResetBatteryLogs(); }
};

}  // namespace qs::qa
