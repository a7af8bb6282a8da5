#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kCharms({
    .Bindings = {"CharmsRevealInstaller"},
    .Views = {"ShardsView", "FragmentRevealView", "ShardsSummonDropRatesView"},
});

}  // namespace
}  // namespace qs::app
