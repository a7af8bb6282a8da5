#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kRewards({
    .Bindings = {"RewardPackDropRatesApi", "RewardPackDropRatesModel"},
});

}  // namespace
}  // namespace qs::app
