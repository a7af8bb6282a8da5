/*
 * Keeps a list of pointers to the declarations inside the living Unbuilt objects: the constructor
 * adds one and the destructor erases it. All() returns copies, which stay valid after the objects
 * are gone.
 */
#include "client/boot/unbuilt.h"

#include <utility>

namespace qs::app {
namespace {

std::vector<const Unbuilt::Declaration*>& LiveDeclarations() {
  // A local static is created on first use, so Unbuilt objects with static lifetime can register
  // in whatever order they are constructed.
  static std::vector<const Unbuilt::Declaration*> declarations;
  return declarations;
}

}  // namespace

Unbuilt::Unbuilt(Declaration declaration) : _declaration(std::move(declaration)) {
  LiveDeclarations().push_back(&_declaration);
}

Unbuilt::~Unbuilt() { std::erase(LiveDeclarations(), &_declaration); }

std::vector<Unbuilt::Declaration> Unbuilt::All() {
  std::vector<Declaration> all;
  for (const Declaration* each : LiveDeclarations()) all.push_back(*each);
  return all;
}

void Unbuilt::BindStandIns(Container& container) {
  for (const Declaration* each : LiveDeclarations()) {
    if (each->StandIns) each->StandIns(container);
  }
}

}  // namespace qs::app
