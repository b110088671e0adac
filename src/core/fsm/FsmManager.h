#pragma once

#include "core/frame/GameFrameModule.h"
#include "core/fsm/Fsm.h"

namespace core {

/// Makes, updates and ends the state machines. They are updated in the order of their creation.
class FsmManager : public GameFrameModule {
public:
    static void Describe(engine::TypeBuilder<FsmManager>& type) { type.Name("GameFrame.FsmManager"); }

    int Count() const { return static_cast<int>(machines.size()); }
    template <class T>
    bool HasFsm(const std::string& name = {}) const
    {
        return Find(FsmBase::FullNameOf(engine::TypeOf<T>(), name)) != nullptr;
    }
    template <class T>
    Fsm<T>* GetFsm(const std::string& name = {}) const  ///< none if there is none
    {
        return static_cast<Fsm<T>*>(Find(FsmBase::FullNameOf(engine::TypeOf<T>(), name)));
    }
    std::vector<FsmBase*> GetAllFsms() const;

    template <class T>
    Fsm<T>& CreateFsm(const std::string& name, T* owner, FsmStates<T> states)
    {
        if (HasFsm<T>(name))
            throw engine::FrameworkException(
                engine::Format("Already exist FSM '{0}'.", FsmBase::FullNameOf(engine::TypeOf<T>(), name)));
        auto made = std::make_unique<Fsm<T>>(name, owner, std::move(states));
        Fsm<T>& fsm = *made;
        machines.push_back(std::move(made));
        return fsm;
    }
    template <class T>
    Fsm<T>& CreateFsm(T* owner, FsmStates<T> states)
    {
        return CreateFsm<T>({}, owner, std::move(states));
    }

    /// False if there is none.
    template <class T>
    bool DestroyFsm(const std::string& name = {})
    {
        return Destroy(FsmBase::FullNameOf(engine::TypeOf<T>(), name));
    }
    template <class T>
    bool DestroyFsm(Fsm<T>* fsm)
    {
        if (!fsm) throw engine::FrameworkException("FSM is invalid.");
        return Destroy(fsm->FullName());
    }

    int Priority() const override { return ModulePriority::FsmPriority; }
    void Init(Arguments) override { Ready(); }
    void Update(float elapsed, float realElapsed) override;
    void Shutdown() override;

private:
    FsmBase* Find(const std::string& fullName) const;
    bool Destroy(const std::string& fullName);

    std::vector<std::unique_ptr<FsmBase>> machines;
    std::vector<std::unique_ptr<FsmBase>> ended;  ///< a machine may end itself from inside
};

/// A list of states for `CreateFsm` from one new object of each class.
template <class T, class... States>
FsmStates<T> MakeStates()
{
    FsmStates<T> states;
    (states.emplace_back(std::make_unique<States>()), ...);
    return states;
}

}  // namespace core
