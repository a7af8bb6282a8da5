#pragma once

#include <string>
#include <vector>

#include "client/features/script_rendering/layer_part.h"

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
  bool TrueAverage = false;  // otherwise a moving one
  bool ReportInSeconds = false;
  std::string Unit;
  bool PlainDisplay = false;  // shows the text
};

// A window with the values that other parts report. It exists only where a scene has one, so ask for Instance first.
class OnScreenDebug final : public LayerPart<OnScreenDebug> {
 public:
  void ReportDebugValue(const std::string& name, float value, const DisplayParams& parameters);
  void ReportDebugValue(const std::string& name, const std::string& text);
  void IncrementDebugValue(const std::string& name, float increment);
  float GetDebugValue(const std::string& name) const;
  void Clear();
  Json OutputAsJson() const;
};

}  // namespace qs::script_rendering
