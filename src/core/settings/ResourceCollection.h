#pragma once

#include "engine/assets/Template.h"

namespace core {

/// Which of the makers' families of servers a build belongs to. Some windows look different for each.
enum class DomainGroup { None, A, B, C, D, E };
inline std::span<const engine::EnumEntry> EnumNames(DomainGroup)
{
    static constexpr engine::EnumEntry names[] = {{"None", 0}, {"A", 1}, {"B", 2}, {"C", 3}, {"D", 4}, {"E", 5}};
    return names;
}

/// The built-in asset of this name: templates that the platform's windows are made of. Any may be none.
class ResourceCollection : public engine::Asset {
public:
    DomainGroup domainGroup = DomainGroup::A;
    std::shared_ptr<engine::Template> Evaluate;                  ///< the rating window
    std::shared_ptr<engine::Template> LoginoutUIV, LoginoutUIH;  ///< the log-out window, upright and across

    static void Describe(engine::TypeBuilder<ResourceCollection>& type)
    {
        type.Name("GameFrame.ResourceCollection").Base<engine::Asset>();
        type.Field<&ResourceCollection::domainGroup>("domainGroup").Field<&ResourceCollection::Evaluate>("Evaluate");
        type.Field<&ResourceCollection::LoginoutUIV>("LoginoutUIV");
        type.Field<&ResourceCollection::LoginoutUIH>("LoginoutUIH");
    }
};

}  // namespace core
