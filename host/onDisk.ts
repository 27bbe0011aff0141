/**
 * A store on the phone for what can't be kept as a text, or has to outlive the phone's death: a change is over once it lies on
 * the disk, where kept values come some seconds later.
 */
export const onDisk =
  (database: string, name: string) =>
  <T>(mode: IDBTransactionMode, run: (store: IDBObjectStore) => IDBRequest<T>) =>
    new Promise<T>((resolve, reject) => {
      const opening = indexedDB.open(database)
      opening.onupgradeneeded = () => opening.result.createObjectStore(name)
      opening.onerror = () => reject(opening.error!)
      opening.onsuccess = () => {
        const change = opening.result.transaction(name, mode, { durability: 'strict' })
        const request = run(change.objectStore(name))
        change.oncomplete = () => resolve(request.result)
        change.onabort = () => reject(change.error!)
        opening.result.close()
      }
    })
