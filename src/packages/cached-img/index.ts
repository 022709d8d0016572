import { defineComponent, h, ref, watch } from 'vue'
import { imageCache, inflatePath, isImageExist } from '@/packages/utils'

/** A picture that the phone keeps a copy of. Until the copy is there, the placeholder stands in its place. */
export const CachedImg = defineComponent({
  name: 'CachedImg',
  props: {
    src: { type: String, required: true },
    placeholder: String,
    alt: String,
  },
  emits: {
    /** The picture of the address is shown, or could not be loaded. */
    settled: (_src: string) => true,
  },
  setup(props, { emit }) {
    const shown = ref<string>()

    watch(
      () => props.src,
      async (src, _before, onCleanup) => {
        let current = true
        onCleanup(() => (current = false))
        let found = false
        const show = async (address?: string) => {
          const path = address && inflatePath(address)
          if (!path || !(await isImageExist(path)) || !current) return
          shown.value = path
          found = true
        }
        await show(props.placeholder)
        if (current) await show(await imageCache(src))
        if (!current) return
        // What stands there still is the picture of an earlier address.
        if (!found) shown.value = undefined
        emit('settled', src)
      },
      { immediate: true },
    )

    return () => h('img', { src: shown.value, alt: props.alt })
  },
})
