/*
 * Lists one view, the must-drop jackpot rewards, as unbuilt.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kJackpots({
    .Views = {"MustDropJackpotRewards"},
});

}  // namespace
}  // namespace qs::app
