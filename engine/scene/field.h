#pragma once

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

namespace qs {

class CloneMap;
class GameObject;
class Json;
class Skeleton;
class TemplateScope;

// Whether a template may leave a reference empty.
enum class Presence { Required, Optional };

// A member that a template sets by its name. Declaring it is all that is needed:
//   Ref<Button> MissionsButton{"MissionsButton"};
class Field {
 public:
  explicit Field(std::string_view name);
  Field(const Field&) {}  // a copy is a value of its own, not another member
  Field& operator=(const Field&) { return *this; }
  virtual ~Field() = default;

  // Takes the value of the same field of another instance. What lies in the copied tree is replaced by its copy.
  virtual void CopyFrom(const Field& other, const CloneMap& copies) = 0;

  // Takes a template's value. Throws TemplateException for one that does not fit.
  virtual void Read(const Json& value, TemplateScope& scope) = 0;

  // Whether a template that leaves it out, or sets it to none, is refused.
  virtual bool IsRequired() const { return false; }

  // Grows what the field needs where there is no template. Plain values keep their defaults.
  virtual void Grow(Skeleton& skeleton, std::string_view name) {}

  // The objects that it refers to.
  virtual std::vector<GameObject*> Parts() const { return {}; }

  // Called once when the component joins its object, before any hook.
  virtual void Attach(GameObject& owner) {}
};

// The fields of one class, in the order of their declaration. The first instance of the class fills it.
class FieldTable {
 public:
  struct Entry {
    std::string Name;
    std::ptrdiff_t Offset;

    // The field in one instance, given by the pointer that Recording::Finish got for the first.
    Field& In(void* instance) const;
    const Field& In(const void* instance) const { return In(const_cast<void*>(instance)); }
  };

  const std::vector<Entry>& Entries() const { return _entries; }
  const Entry* Find(std::string_view name) const;

  // Stands around the construction of an instance: fields that are constructed meanwhile are noted, unless the table
  // is complete.
  class Recording {
   public:
    explicit Recording(FieldTable& table);
    ~Recording();
    Recording(const Recording&) = delete;
    Recording& operator=(const Recording&) = delete;

    void Finish(const void* instance);

   private:
    friend class Field;
    FieldTable& _table;
    Recording* _outer;
    std::vector<std::pair<std::string, const Field*>> _seen;
  };

 private:
  std::vector<Entry> _entries;
  bool _isComplete = false;
};

}  // namespace qs
