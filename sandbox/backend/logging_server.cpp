#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

// QA's server for the logs that the client's overlay sends. ./play --backend-only prints the requests.
class LoggingServer final : public Feature {
 public:
  explicit LoggingServer(Backend& backend) : Feature(backend) {
    backend.OpenRoute("POST {host}/logger/logger.php",
                      [](const Request& request) { return ScriptedAnswer{.Body = request.Text("title")}; });
  }
};

const FeatureOf<LoggingServer> kLoggingServer;

}  // namespace
}  // namespace qs::sandbox
