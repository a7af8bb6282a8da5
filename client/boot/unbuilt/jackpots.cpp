#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kJackpots({
    .Bindings = {"JackpotsManager", "JackpotServiceInstaller", "JackpotUpdateService", "TopTierJackpotModel"},
    .LoadingSteps = {"JackpotsManager"},
    .Views = {"MustDropJackpotRewards"},
});

}  // namespace
}  // namespace qs::app
