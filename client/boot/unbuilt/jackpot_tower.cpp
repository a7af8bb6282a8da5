#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kJackpotTower({.Views = {"JackpotTowerWrongDoorPopupView"}});

}  // namespace
}  // namespace qs::app
