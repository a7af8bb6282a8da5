#include "engine/ui/fitters.h"

namespace qs::account {

// The name by which the profile's templates know the engine's fitter.
class AspectRatioFitterFixed final : public AspectRatioFitter {};

}  // namespace qs::account

template class qs::KnownComponent<qs::account::AspectRatioFitterFixed>;
