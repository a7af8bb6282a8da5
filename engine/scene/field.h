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
  Field(const Field&) {}  // a copy is not registered as another field
  Field& operator=(const Field&) { return *this; }
  virtual ~Field() = default;

  // Copies the same field of another instance. References into the copied tree are redirected to the copies.
  virtual void CopyFrom(const Field& other, const CloneMap& copies) = 0;

  // Reads the value from a template. Throws TemplateException if the value is invalid.
  virtual void Read(const Json& value, TemplateScope& scope) = 0;

  // Whether a template is rejected if it omits the field or sets it to null.
  virtual bool IsRequired() const { return false; }

  // Creates the objects that the field needs when there is no template. Plain values keep their defaults.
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

    // Returns this field of an instance. Pass the same kind of pointer as Recording::Finish got for the first one.
    Field& In(void* instance) const;
    const Field& In(const void* instance) const { return In(const_cast<void*>(instance)); }
  };

  const std::vector<Entry>& Entries() const { return _entries; }
  const Entry* Find(std::string_view name) const;

  // Keep one alive while constructing an instance: it records the fields that are constructed meanwhile, unless the
  // table is already complete.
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
