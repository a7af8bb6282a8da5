#include "client/boot/unbuilt.h"

namespace qs::app {
namespace {

const Unbuilt kAudio({
    .Bindings = {"QuellstarAudioManager"},
});

}  // namespace
}  // namespace qs::app
