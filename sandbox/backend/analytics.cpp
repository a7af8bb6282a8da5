#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

// Accepts the client's reports, also those of a deleted player, and discards them.
class Analytics final : public Feature {
 public:
  explicit Analytics(Backend& backend) : Feature(backend) {
    backend.OpenRoute("/events/log", [](const Request&) { return Success(); });
  }
};

const FeatureOf<Analytics> kAnalytics;

}  // namespace
}  // namespace qs::sandbox
