#include "sandbox/backend/feature.h"

namespace qs::sandbox {
namespace {

class Tutorials final : public Feature {
 public:
  explicit Tutorials(Backend& backend) : Feature(backend) {
    backend.Route("/tutorial", [this](const Request&) {
      _player.Set("tutorial", true);
      return Success();
    });
  }
};

const FeatureOf<Tutorials> kTutorials;

}  // namespace
}  // namespace qs::sandbox
