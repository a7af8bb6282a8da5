#pragma once

#include <string>
#include <vector>

#include "client/features/script_rendering/layer_part.h"
#include "client/features/script_rendering/media/screen_controls.h"
#include "engine/input/pointer_handlers.h"
#include "engine/math.h"

namespace qs {
class Json;
}

namespace qs::script_rendering {

// How a value is shown.
struct DisplayParams {
  std::string Group;
  bool Persist = false;  // Clear keeps it
  bool DisplayAverage = false;
  bool AlwaysDisplay = false;
  bool TrueAverage = false;      // otherwise a moving one
  bool ReportInSeconds = false;  // the values are milliseconds
  std::string Unit;
  bool PlainDisplay = false;  // shows the text
};

// A window with the values that other parts report. It exists only where a scene has one, so ask for Instance first.
class OnScreenDebug final : public LayerPart<OnScreenDebug>, public IDragHandler {
 public:
  // Whether such windows are visible.
  static inline bool Active = true;

  // In a name's later reports, only TrueAverage and AlwaysDisplay count.
  void ReportDebugValue(const std::string& name, float value, const DisplayParams& parameters);
  void ReportDebugValue(const std::string& name, const std::string& text);
  // Changes neither the average nor the maximum.
  void IncrementDebugValue(const std::string& name, float increment);
  float GetDebugValue(const std::string& name) const;
  void Clear();
  void HideEntries();
  // Switches between the values that are always displayed, all values with the sums of their groups, and all values.
  void ToggleView();
  Json OutputAsJson() const;

 private:
  enum class Detail { Minimal, Groups, Full };
  struct DebugComponent {
    std::string ToString() const;

    std::string Name;
    int Count = 0;
    float Value = 0;
    float Average = 0;
    float Max = 0;
    std::string Timestamp;
    bool IsDisplaying = false;
    DisplayParams Parameters;
    std::string CustomString;
  };

  void OnCreated() override;
  void OnLateUpdate() override;
  void OnDrag(PointerEvent& event) override;

  DebugComponent* Find(const std::string& name);
  DebugComponent& Add(const std::string& name, const DisplayParams& parameters);
  std::string Contents() const;
  void ResetWindow();

  std::vector<DebugComponent> _debugComponents;  // in the order of their first report
  Detail _details = Detail::Minimal;
  Vector2 _position{20, 20};
  ScreenControls _controls;
  Handle<Text> _contents;
  Handle<Text> _viewButton;
  Handle<Text> _hideButton;
};

}  // namespace qs::script_rendering
