/*
 * Declares the common view of a runtime test and one final view for each test. The base builds the
 * rows, wires the start and reset buttons and refreshes by time or by a change of state. It
 * reaches the test only through State, StartTest and ResetTest, so a new test needs those three
 * and a table of figures. The tests live outside the views, which only show and steer them.
 */
#pragma once

#include <span>

#include "client/features/qa/overlay/impl/runtime_tests.h"
#include "client/features/qa/overlay/ui/overlay_panel.h"

namespace qs::qa {

// Starts and resets a runtime test, and follows it.
class RuntimeTestView : public Component {
 public:
  Ref<Button> StartButton{"_startButton"};
  Ref<Button> ResetButton{"_resetButton"};
  Ref<GameObject> Figures{"_figures"};
  TemplateRef<PropertyView> FigureTemplate{"_figureTemplate"};

  void OnCreated() override;
  void OnUpdate(float seconds) override;

 protected:
  // The span does not own the figures, so the array must outlive the view. The derived views pass
  // constant arrays that last as long as the program.
  explicit RuntimeTestView(std::span<const Property> figures) : _figures(figures) {}

  virtual TestState State() const = 0;
  virtual void StartTest() = 0;
  virtual void ResetTest() = 0;
  // An override should call this one, which updates the rows and the start button.
  virtual void Refresh();

 private:
  const std::span<const Property> _figures;
  PropertyRows _rows;
  // Starts at 0, so the first update refreshes at once.
  float _secondsToRefresh = 0;
  // The state at the last refresh by OnUpdate. A refresh by a button leaves it alone, so a state
  // changed by that button brings one more refresh in the next frame.
  TestState _seen = TestState::NotStarted;
};

class AppHeartbeatTestView final : public RuntimeTestView {
 public:
  AppHeartbeatTestView();

 private:
  TestState State() const override;
  void StartTest() override;
  void ResetTest() override;
  // Also marks a completed test as logged, so a refresh of this view can change the state of the
  // test.
  void Refresh() override;
};

class BatteryDischargeTestView final : public RuntimeTestView {
 public:
  BatteryDischargeTestView();

 private:
  TestState State() const override;
  void StartTest() override;
  void ResetTest() override;
};

class LongTermTestView final : public RuntimeTestView {
 public:
  Ref<Toggle> MemorySnapshotToggle{"_memorySnapshotToggle"};
  Ref<Toggle> MemoryFullLogToggle{"_memoryFullLogToggle"};
  Ref<Toggle> FpsToggle{"_fpsToggle"};
  Ref<Toggle> BatteryToggle{"_batteryToggle"};
  Ref<Toggle> GarbageCollectionToggle{"_garbageCollectionToggle"};
  // Read together with OnBatteryLevelToggle when the test starts; this one wins if both are on.
  Ref<Toggle> TimedToggle{"_timedToggle"};
  Ref<Toggle> OnBatteryLevelToggle{"_onBatteryLevelToggle"};

  LongTermTestView();
  void OnCreated() override;

 private:
  TestState State() const override;
  void StartTest() override;
  void ResetTest() override;
  void Refresh() override;
};

// Holds the panels of the runtime tests.
class PerformanceTestView final : public OverlayPanel {
 public:
  Ref<Text> VersionText{"_versionText"};

  void OnCreated() override;
};

}  // namespace qs::qa
