/*
 * Connects buttons and input fields to the LivePerformanceService and shows its results as text.
 * One pair of buttons starts and ends a measurement by hand, and another button starts one that
 * ends by itself and reports through a callback. Both ways share the one service, so a start
 * during a running measurement is refused there. A second small component switches an object on
 * and off.
 */
#include "base/format.h"
#include "base/parse_number.h"
#include "client/features/qa/profiling/live_performance_service.h"
#include "engine/engine.h"
#include "engine/scene/fields.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"

namespace qs::qa {

// A test screen for the measurements of periods. Only a tester's own template places these components.
class LivePerformanceServiceDemo final : public Component {
 public:
  Ref<Text> ManualOutputText{"ManualOutputText"};
  Ref<InputField> ManualMeasurementDescriptorInputField{"ManualMeasurementDescriptorInputField"};
  Ref<Button> StartMeasurementButton{"StartMeasurementButton"};
  Ref<Button> EndMeasurementButton{"EndMeasurementButton"};
  Ref<Text> CallbackOutputText{"CallbackOutputText"};
  Ref<Button> StartTimedMeasurementButton{"StartTimedMeasurementButton"};
  Ref<InputField> CallbackMeasurementDescriptorInputField{"CallbackMeasurementDescriptorInputField"};
  Ref<InputField> MeasurementPeriodDurationInputField{"MeasurementPeriodDurationInputField"};

  void OnStart() override {
    StartMeasurementButton->Clicked +=
        {this, [this] { _service.StartMeasurement(ManualMeasurementDescriptorInputField->GetText()); }};
    // This button ends a timed measurement too. The result then appears in the manual output, and
    // the callback does not run.
    EndMeasurementButton->Clicked += {this, [this] { ManualOutputText->SetText(TextOf(_service.EndMeasurement())); }};
    StartTimedMeasurementButton->Clicked += {this, &LivePerformanceServiceDemo::StartTimedMeasurement};
  }

 private:
  void StartTimedMeasurement() {
    const auto seconds = TryParseNumber<int>(MeasurementPeriodDurationInputField->GetText());
    // Text that gives no whole number starts nothing. A negative number does start a measurement,
    // but the service takes it as no time limit, so it runs until it is ended by hand.
    if (!seconds) return;
    _service.StartMeasurement(CallbackMeasurementDescriptorInputField->GetText(), static_cast<float>(*seconds),
                              [output = Handle<Text>(&*CallbackOutputText)](const LivePerformanceData& data) {
                                if (output) output->SetText(TextOf(data));
                              });
  }

  static std::string TextOf(const LivePerformanceData& data) {
    return Format(
        "Measurement Results:\nLog Descriptor: {0}\nAverage Fps: {1}\nFps Standard Deviation: {2}\n"
        "Total Reserved Memory In Pools: {3}\nTotal Used Memory In Pools: {4}\n"
        "Time Since App Start At Measurement End: {5}\nMeasurement Period Duration: {6}\n"
        "App Health Wistle Version: {7}\n",
        data.LogDescriptor, data.AverageFps, data.FpsStandardDeviation, data.TotalReservedMemoryInPools,
        data.TotalUsedMemoryInPools, data.TimeSinceAppStartAtMeasurementEnd, data.MeasurementPeriodDuration,
        data.AppHealthWistleVersion);
  }

  // Fetched while the component is constructed, so the engine must be current by then.
  LivePerformanceService& _service = Engine::Current().Get<LivePerformanceService>();
};

// Each click turns the target's active state around.
class EnableOrDisableSceneObjectOnClick final : public Component {
 public:
  Ref<Button> Switch{"Button"};
  Ref<GameObject> Target{"Target"};

  void OnStart() override {
    Switch->Clicked += {this, [this] { Target->SetActive(!Target->IsActive()); }};
  }
};

}  // namespace qs::qa

// An explicit instantiation must stand in a namespace that encloses the template's own, which
// qs::qa does not do for qs. It has the template's members compiled for the type though nothing
// here calls them.
template class qs::KnownComponent<qs::qa::LivePerformanceServiceDemo>;
template class qs::KnownComponent<qs::qa::EnableOrDisableSceneObjectOnClick>;
