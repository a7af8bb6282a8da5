/*
 * Lists the jackpot tower's home installer and view as unbuilt.
 */
#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kJackpotTower({
    .Bindings = {"JackpotTowerHomeInstaller"},
    .Views = {"JackpotTowerHomeView"},
});

}  // namespace
}  // namespace qs::app
