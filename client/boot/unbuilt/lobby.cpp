#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kLobby({
    .Bindings = {"IntercomModel", "DealButtonAssetsModel"},
});

}  // namespace
}  // namespace qs::app
