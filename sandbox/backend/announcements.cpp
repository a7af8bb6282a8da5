#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

// Lets a person send a push event while the sandbox runs.
class Announcements final : public Feature {
 public:
  explicit Announcements(Backend& backend) : Feature(backend) {
    backend.OpenRoute("POST {host}/push", [this](const Request& request) -> ScriptedAnswer {
      try {
        _backend.Announce(Json::Parse(request.Sent.Body));
        return {};
      } catch (const JsonException& failure) {
        return {.Status = 400, .Body = failure.Message() + '\n'};
      }
    });
  }
};

const FeatureOf<Announcements> kAnnouncements;

}  // namespace
}  // namespace qs::sandbox
