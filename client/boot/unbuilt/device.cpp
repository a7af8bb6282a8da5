#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kDevice({
    .Bindings = {"OrvKitEngine"},
});

}  // namespace
}  // namespace qs::app
