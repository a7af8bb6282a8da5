/*
 * Answers for counters that lose points with time, and checks typed names for one forbidden word.
 * The counters are not stored as they fall: Counter works out each answer from the age of this
 * object and the settings in the file. The init answer tells the client where to ask.
 */
#include <algorithm>

#include "base/text.h"
#include "base/time.h"
#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

// The meta service, and the check of the names that players type into games. A counter's key is its name in
// data/slot_meta_counters.json and the player's id: "pet-2001". Its pause and its decay start with the player.
class SlotMeta final : public Feature {
 public:
  explicit SlotMeta(Backend& backend) : Feature(backend) {
    backend.AddTo("/init", [](const Request&) {
      return JsonObject{{"settings", JsonObject{{"meta_service_url", "{host}/meta"}}}};
    });
    backend.BearerRoute("GET {host}/meta/counters/{key}",
                        [this](const Request& request) { return Counter(request.Text("key")); });
    backend.Route("POST /profanity_check", [](const Request& request) {
      const std::string text = request.Text("text");
      // Finds the word in any case and inside longer ones, so "Darned" fails too.
      const bool isClean = ToLower(text).find("darn") == std::string::npos;
      return Success(JsonObject{{"text", text}, {"profanity_check_passed", isClean}});
    });
  }

 private:
  ScriptedAnswer Counter(const std::string& key) const {
    // Cuts at the last hyphen, so a counter's name may contain hyphens itself. A key without one
    // is looked up whole.
    const Json& first = _counters[key.substr(0, key.rfind('-'))];
    if (first.IsNull()) return {.Status = 404};

    const auto period = first["deltaMilliseconds"].As<std::int64_t>();
    const auto pause = first["pausedMs"].As<std::int64_t>();
    const auto age = static_cast<std::int64_t>((DateTime::UtcNow() - _start).TotalMilliseconds());
    const bool isPaused = age < pause;
    // With a pause of 5000, a period of 1000 and an age of 7500, two points are lost and 500 ms of
    // the next period have passed. The period must not be 0.
    const std::int64_t pointsLost = isPaused ? 0 : (age - pause) / period;
    const JsonObject config{{"delta", -1},
                            {"deltaMilliseconds", period},
                            {"upperBound", first["upperBound"]},
                            {"initialValue", first["value"]},
                            {"isContinuous", false}};
    // During the pause elapsedMs counts the pause itself, and afterwards the time since the last
    // lost point. The value stops at 0.
    return Success(JsonObject{{"config", config},
                              {"elapsedMs", isPaused ? age : (age - pause) % period},
                              {"pausedMs", isPaused ? pause : 0},
                              {"isPaused", isPaused},
                              {"value", std::max<std::int64_t>(0, first["value"].As<int>() - pointsLost)}});
  }

  const Json _counters = _backend.File("data/slot_meta_counters.json");
  const DateTime _start = DateTime::UtcNow();
};

const FeatureOf<SlotMeta> kSlotMeta;

}  // namespace
}  // namespace qs::sandbox
